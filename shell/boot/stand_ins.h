#pragma once

/// Offers the least of the services that nobody offers yet, so that the app starts.
void OfferMissingServices();
