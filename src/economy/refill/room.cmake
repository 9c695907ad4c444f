game_module(LINKS boot/configuration boot/di boot/lifecycle economy/items economy/purchases economy/shop
                  economy/visuals engine/assets engine/canvas rewards/core ui/languages)
