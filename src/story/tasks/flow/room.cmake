game_module(LINKS boot/di foundation/events foundation/fibers story/episodes/model story/tasks/model)
