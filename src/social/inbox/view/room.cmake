game_module(LINKS boot/di boot/lifecycle cloud/profiles engine/canvas foundation/console foundation/flows rewards/core
                  social/inbox social/teams/lists social/teams/views ui/views/widgets)
