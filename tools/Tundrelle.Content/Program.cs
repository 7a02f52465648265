Console.WriteLine("usage: Tundrelle.Content SOURCE OUTPUT");
