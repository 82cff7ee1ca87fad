#pragma once
#include <string>

namespace engine {

// Numbers as texts show them: digits 0 to 9 and a point, whatever the device's language is.

std::string Whole(double number, int digits = 1);   // rounded: 7.5 with two digits is "08"
std::string Decimal(double number, int places = 1); // "2.5", "3.0"
std::string Thousands(double number);               // "12,500"
std::string MinutesAndSeconds(double seconds);      // only full seconds count: 75.9 is "01:15"

/// Turns a digit or point typed on an Arabic or Persian keyboard into "0" to "9" or "."; other characters stay.
char16_t AsInNumbers(char16_t code);

}
