game_module(LINKS boot/di engine/canvas engine/node foundation/events foundation/fibers foundation/records foundation/time
                  story/characters/model story/cutscenes story/media ui/toolkit/languages ui/views/effects ui/views/stack
                  ui/views/widgets
            TESTS ui/views/animations ui/views/canvas)
