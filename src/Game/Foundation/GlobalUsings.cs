global using OrvelBehaviour = Orvel.Engine.Component;
global using Orvel.Foundation;
