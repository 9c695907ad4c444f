game_module(LINKS analytics/events boot/di boot/lifecycle cloud/accounts cloud/client cloud/requests cloud/sync
                  engine/host foundation/console persistence/device persistence/settings persistence/store
            TESTS cloud/users service/library)
