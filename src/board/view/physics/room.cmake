game_module(LINKS board/view/pieces board/view/surfaces engine/canvas ui/views/masks)
