game_module(LINKS board/view/goals engine/canvas level/session)
