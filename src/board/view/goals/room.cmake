game_module(LINKS board/view/board engine/assets engine/canvas engine/motion story/media ui/flights ui/sounds
                  ui/toolkit ui/views/effects)
