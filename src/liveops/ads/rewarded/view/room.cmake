game_module(LINKS boot/di boot/lifecycle economy/items engine/assets engine/canvas engine/motion foundation/fibers
                  liveops/ads liveops/ads/rewarded rewards/core ui/languages ui/views/effects ui/views/stack)
