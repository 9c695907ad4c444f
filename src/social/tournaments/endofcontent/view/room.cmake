game_module(LINKS board/level boot/di boot/lifecycle cloud/accounts cloud/profiles cloud/themes economy/visuals
                  engine/canvas engine/input engine/motion engine/node foundation/console foundation/fibers
                  foundation/flows foundation/text level/context level/end level/next level/session liveops/entrypoints
                  liveops/placements mainflow rewards/core rewards/effects social/tournaments/common/view
                  social/tournaments/endofcontent ui/languages ui/toolkit ui/views/effects ui/views/stack
                  ui/views/widgets)
