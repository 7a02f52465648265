Console.WriteLine("usage: Tundrelle.Play check|bench");
