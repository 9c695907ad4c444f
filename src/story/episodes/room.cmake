game_module(LINKS boot/di boot/loading foundation/fibers foundation/flows story/episodes/model story/tasks/flow)
