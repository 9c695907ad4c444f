game_module(LINKS boot/di boot/lifecycle cloud/profiles engine/canvas foundation/console social/chat social/teams/lists
                  social/teams/views ui/views/stack ui/views/widgets)
