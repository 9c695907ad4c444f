game_module(LINKS foundation/values PACKAGES box2d)
