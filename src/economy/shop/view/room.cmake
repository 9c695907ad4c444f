game_module(LINKS boot/di boot/lifecycle cloud/sync economy/items economy/shop economy/purchases economy/visuals engine/assets
                  engine/canvas engine/motion foundation/console foundation/flows foundation/types rewards/core
                  ui/toolkit/languages ui/views/stack ui/views/widgets
            TESTS ui/views/animations ui/views/canvas)
