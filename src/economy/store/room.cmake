game_module(LINKS foundation/fibers foundation/log foundation/random persistence/device)
