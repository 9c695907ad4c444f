game_module(LINKS analytics/events boot/configuration boot/di cloud/content cloud/themes economy/grants foundation/collections
                  foundation/flows level/session liveops/features persistence/settings
                  rewards/core ui/languages
            TESTS cloud/assets cloud/client)
