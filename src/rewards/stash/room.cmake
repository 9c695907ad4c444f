game_module(LINKS economy/items foundation/records liveops/events story/customization)
