game_module(LINKS foundation/text)
