game_module(LINKS boot/di economy/visuals engine/motion foundation/fibers foundation/time story/media ui/sounds
                  ui/toolkit ui/views/effects ui/views/grids)
