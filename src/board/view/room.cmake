game_module(LINKS board/view/goals board/view/highlights board/view/pieces board/view/power board/view/surfaces
            TESTS engine/host)
