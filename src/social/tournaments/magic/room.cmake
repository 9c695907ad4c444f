game_module(LINKS analytics/events boot/configuration boot/di cloud/accounts cloud/content cloud/themes economy/grants
                  economy/items foundation/fibers foundation/flows level/end level/session liveops/features persistence/settings
                  persistence/store rewards/core social/tournaments/common social/tournaments/timelimited
            TESTS cloud/client cloud/profiles)
