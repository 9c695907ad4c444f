game_module(LINKS boot/di boot/lifecycle cloud/content cloud/profiles/view economy/lives engine/text level/next
                  liveops/placements mainflow/forms persistence/device social/teams/lists social/teams/operations
                  ui/views/stack ui/views/widgets)
