game_module(LINKS boot/di boot/lifecycle cloud/sync economy/items economy/shop economy/store economy/visuals engine/assets
                  engine/canvas rewards/core ui/toolkit/languages)
