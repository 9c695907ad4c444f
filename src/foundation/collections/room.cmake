game_module(LINKS foundation/random foundation/records)
