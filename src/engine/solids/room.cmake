game_module(LINKS foundation/values PACKAGES bullet)
