game_module(LINKS analytics/events boot/di boot/lifecycle cloud/requests cloud/sync persistence/device
                  persistence/settings persistence/store
            TESTS cloud/client)
