game_module(LINKS analytics/events boot/di foundation/console foundation/random foundation/records foundation/text)
