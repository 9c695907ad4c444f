game_module(LINKS analytics/events boot/configuration boot/di foundation/console ui/toolkit/views ui/views/stack
            TESTS ui/views/animations ui/views/canvas ui/views/widgets)
