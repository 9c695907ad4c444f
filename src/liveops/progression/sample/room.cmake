game_module(LINKS boot/di engine/canvas engine/node foundation/console liveops/features liveops/progression
                  ui/languages ui/views/stack)
