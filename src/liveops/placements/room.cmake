game_module(LINKS analytics/events boot/di cloud/sync foundation/console ui/views/stack ui/views/toolkit
            TESTS ui/views/animations ui/views/canvas ui/views/widgets)
