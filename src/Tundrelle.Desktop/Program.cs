System.Console.WriteLine("Tundrelle");
