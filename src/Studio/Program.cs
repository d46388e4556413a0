Console.WriteLine("The studio has nothing to draw yet.");
