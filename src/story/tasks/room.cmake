game_module(LINKS boot/di level/session story/tasks/flow story/tasks/view)
