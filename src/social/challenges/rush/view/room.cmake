game_module(LINKS boot/di boot/lifecycle cloud/themes engine/canvas engine/motion engine/node foundation/console foundation/flows liveops/entrypoints
                  level/session social/challenges/rush ui/views/stack ui/views/widgets)
