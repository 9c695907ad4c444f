game_module(LINKS story/tasks/flow)
