game_module(LINKS boot/configuration boot/di boot/lifecycle economy/items economy/purchases economy/shop
                  economy/visuals engine/assets engine/canvas engine/motion foundation/console foundation/flows
                  foundation/types rewards/core ui/languages ui/views/stack ui/views/widgets
            TESTS ui/views/animations ui/views/canvas)
