game_module(LINKS analytics/events boot/di cloud/accounts cloud/content cloud/themes economy/grants foundation/flows foundation/random
                  level/session liveops/features persistence/store rewards/core social/challenges/elimination
                  ui/languages
            TESTS cloud/client)
