game_module(LINKS boot/di boot/loading foundation/fibers story/episodes/model)
