game_module(LINKS boot/di economy/items economy/visuals engine/assets engine/canvas engine/input engine/motion
                  foundation/console foundation/flows persistence/store rewards/effects story/media ui/languages
                  ui/sounds ui/toolkit ui/views/elements ui/views/stack)
