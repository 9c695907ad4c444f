game_module(LINKS boot/di engine/host foundation/log persistence/device)
