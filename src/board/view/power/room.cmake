game_module(LINKS board/seekers board/view/pieces board/view/surfaces ui/sounds)
