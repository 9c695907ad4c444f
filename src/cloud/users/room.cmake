game_module(LINKS analytics/events boot/configuration cloud/requests cloud/sync persistence/store
            TESTS cloud/client)
