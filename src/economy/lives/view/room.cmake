game_module(LINKS boot/di boot/lifecycle economy/items economy/lives economy/shop economy/visuals engine/assets
                  engine/canvas engine/motion foundation/fibers foundation/flows persistence/store rewards/effects
                  ui/flights ui/languages ui/toolkit ui/views/stack
            TESTS ui/views/animations ui/views/canvas ui/views/widgets)
