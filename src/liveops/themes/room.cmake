game_module(LINKS boot/di boot/lifecycle cloud/content cloud/prerequisites cloud/themes foundation/console foundation/flows
                  foundation/text liveops/features
            TESTS cloud/client engine/files)
