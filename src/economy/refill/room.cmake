game_module(LINKS boot/di boot/lifecycle cloud/sync economy/items economy/shop economy/purchases economy/visuals engine/assets
                  engine/canvas rewards/core ui/toolkit/languages)
