game_module(LINKS analytics/events boot/configuration boot/di boot/lifecycle cloud/content engine/canvas engine/host foundation/console foundation/flows
                  foundation/log liveops/outreach mainflow/settings persistence/device persistence/store ui/views/stack
            TESTS ui/views/animations ui/views/canvas)
