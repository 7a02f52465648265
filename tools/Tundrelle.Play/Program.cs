using Tundrelle.Play;

return Verbs.All().Parse(args).Invoke();
