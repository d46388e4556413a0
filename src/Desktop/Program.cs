Console.WriteLine("Hexbanner");
