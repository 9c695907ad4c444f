game_module(LINKS boot/di boot/lifecycle cloud/themes engine/canvas engine/motion engine/node foundation/console foundation/flows
                  level/session social/challenges/rush ui/views/stack ui/views/widgets)
