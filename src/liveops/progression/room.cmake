game_module(LINKS boot/configuration boot/di boot/lifecycle cloud/content cloud/themes engine/canvas engine/motion
                  engine/node foundation/fibers foundation/flows liveops/entrypoints liveops/features
                  liveops/placements liveops/themes persistence/settings ui/languages ui/views/stack
            TESTS cloud/assets cloud/client level/next level/session ui/views/animations ui/views/canvas ui/views/widgets)
