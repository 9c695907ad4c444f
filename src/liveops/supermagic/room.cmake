game_module(LINKS analytics/events boot/configuration boot/di foundation/console level/session liveops/features
                  ui/languages
            TESTS cloud/client)
