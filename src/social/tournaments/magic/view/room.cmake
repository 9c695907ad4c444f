game_module(LINKS board/view/goals boot/di boot/lifecycle cloud/accounts cloud/profiles cloud/themes engine/canvas engine/motion
                  engine/node foundation/console foundation/fibers foundation/flows liveops/entrypoints liveops/placements
                  rewards/core social/tournaments/common/view social/tournaments/magic ui/languages ui/views/stack ui/views/widgets)
