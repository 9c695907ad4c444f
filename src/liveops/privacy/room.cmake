game_module(LINKS analytics/events boot/configuration boot/di cloud/content engine/host foundation/console foundation/flows
                  foundation/log liveops/outreach persistence/device persistence/store ui/views/stack
            TESTS ui/views/animations ui/views/canvas)
