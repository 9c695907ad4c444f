game_module(LINKS analytics/events boot/configuration boot/di economy/lives foundation/events foundation/records
                  foundation/time persistence/settings
            TESTS cloud/client level/session story/tasks/model)
