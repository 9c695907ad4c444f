game_module(LINKS story/tasks/flow story/tasks/level story/tasks/view)
