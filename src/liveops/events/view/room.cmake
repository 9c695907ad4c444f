game_module(LINKS boot/di boot/lifecycle cloud/content cloud/themes economy/visuals engine/canvas engine/node foundation/collections
                  liveops/events rewards/core rewards/effects ui/toolkit/languages ui/views/effects ui/views/stack
                  ui/views/widgets ui/views/widgets/motion)
