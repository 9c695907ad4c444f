game_module(LINKS boot/di boot/lifecycle cloud/themes economy/shop economy/store engine/assets engine/canvas
                  engine/node foundation/console foundation/flows liveops/entrypoints liveops/offers ui/languages
                  ui/toolkit/elements ui/toolkit/labels ui/toolkit/views ui/toolkit/widgets ui/views/stack
                  ui/views/widgets)
