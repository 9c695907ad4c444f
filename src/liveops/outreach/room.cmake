game_module(LINKS boot/lifecycle cloud/sync engine/host foundation/events foundation/fibers)
