game_module(LINKS analytics/events analytics/pipeline boot/di foundation/flows level/next)
