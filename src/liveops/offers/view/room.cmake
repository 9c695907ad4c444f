game_module(LINKS boot/di boot/lifecycle cloud/themes economy/shop economy/store engine/assets engine/canvas engine/node
                  foundation/console foundation/flows liveops/entrypoints liveops/offers ui/toolkit/elements
                  ui/toolkit/labels ui/toolkit/languages ui/toolkit/widgets ui/views/stack ui/views/toolkit
                  ui/views/widgets)
