game_module(LINKS analytics/events boot/constants boot/di cloud/content engine/canvas
                  foundation/flows foundation/random persistence/settings story/transitions ui/toolkit/languages
                  ui/views/widgets ui/views/stack)
