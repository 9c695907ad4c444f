game_module(LINKS analytics/events analytics/pipeline board/play boot/configuration boot/di foundation/console
                  foundation/flows foundation/random level/next level/session level/start persistence/settings
                  persistence/store rewards/core
            TESTS board/view economy/lives)
