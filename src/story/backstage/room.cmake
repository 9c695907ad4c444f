game_module(LINKS analytics/events boot/configuration boot/di boot/lifecycle engine/canvas engine/node
                  engine/text foundation/console foundation/fibers foundation/flows foundation/random
                  foundation/text foundation/time persistence/settings story/cameras
                  story/characters/animation story/characters/model story/customization/core ui/languages
                  ui/views/stack ui/views/tutorials)
