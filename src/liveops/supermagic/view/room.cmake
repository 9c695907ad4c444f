game_module(LINKS boot/di boot/lifecycle engine/canvas engine/motion engine/node foundation/flows level/session
                  liveops/entrypoints liveops/progression liveops/supermagic ui/languages ui/views/stack
                  ui/views/widgets)
