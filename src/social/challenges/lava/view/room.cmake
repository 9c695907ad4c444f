game_module(LINKS boot/di boot/lifecycle cloud/themes engine/canvas engine/motion engine/node foundation/console foundation/flows liveops/entrypoints
                  level/session social/challenges/elimination social/challenges/lava ui/toolkit ui/views/effects ui/views/stack ui/views/widgets)
