game_module(LINKS boot/di cloud/themes economy/shop economy/store engine/assets engine/canvas engine/node
                  foundation/console foundation/flows liveops/entrypoints liveops/offers ui/toolkit/languages
                  ui/views/stack ui/views/widgets)
