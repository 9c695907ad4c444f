game_module(LINKS board/view/board engine/assets engine/canvas engine/motion story/media ui/toolkit ui/views/effects)
