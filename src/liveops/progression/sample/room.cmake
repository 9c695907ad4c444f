game_module(LINKS boot/di engine/canvas engine/node foundation/console liveops/features liveops/progression
                  ui/toolkit/languages ui/views/stack)
