game_module(LINKS boot/di engine/canvas engine/node foundation/events foundation/fibers foundation/records
                  foundation/time story/actions story/characters/model story/media ui/languages
                  ui/views/effects ui/views/stack ui/views/widgets
            TESTS ui/views/animations ui/views/canvas)
