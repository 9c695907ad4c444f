game_module(LINKS boot/di boot/lifecycle economy/items engine/canvas engine/motion foundation/console foundation/fibers
                  level/end level/session liveops/ads liveops/ads/rewarded liveops/ads/rewarded/view persistence/store
                  rewards/core ui/views/canvas ui/views/effects ui/views/stack ui/views/tutorials)
