game_module(LINKS board/regions board/view/goals board/view/surfaces engine/physics ui/sounds TESTS board/view)
