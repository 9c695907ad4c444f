game_module(LINKS board/view/surfaces engine/canvas engine/motion ui/views/masks)
