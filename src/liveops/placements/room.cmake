game_module(LINKS analytics/events boot/configuration boot/di foundation/console ui/views/stack ui/views/toolkit
            TESTS ui/views/animations ui/views/canvas ui/views/widgets)
