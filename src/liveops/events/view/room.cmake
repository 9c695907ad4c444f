game_module(LINKS boot/di boot/lifecycle cloud/content cloud/themes economy/visuals engine/canvas engine/node foundation/collections level/end
                  liveops/events rewards/core rewards/effects ui/languages ui/views/effects ui/views/stack
                  ui/views/widgets ui/views/widgets/motion)
