Console.WriteLine("Tundrelle");
