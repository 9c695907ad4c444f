game_module(LINKS analytics/events analytics/pipeline boot/configuration boot/di cloud/requests economy/lives foundation/console
                  foundation/events foundation/files foundation/flows foundation/records foundation/time level/session
                  persistence/settings persistence/store story/cutscenes story/tasks/model
                  ui/views/tutorials
            TESTS cloud/client)
