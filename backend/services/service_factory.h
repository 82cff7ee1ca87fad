#pragma once
#include <memory>

class IEnvironmentService;
class ILoginService;
class ILocalizationService;
class IMetadataService;
class IStudentService;
class AnalyticsService;

/// Gives access to the services: ServiceFactory::instance().LoginService().UserLogin(code). Each service is made at its
/// first use and stays until the app ends.
///
/// There are short forms for what is used most: School() returns the StudentService, Metadata() the MetadataService,
/// and Statistics() the part of the AnalyticsService that reports events.
class ServiceFactory {
public:
    static ServiceFactory& instance();
    static void Reset(); // for tests: drops all services

    IEnvironmentService& EnvironmentService();
    ILoginService& LoginService();
    ILocalizationService& LocalizationService();
    IMetadataService& MetadataService();
    IStudentService& StudentService();
    ::AnalyticsService& AnalyticsService();

private:
    std::shared_ptr<IEnvironmentService> _environmentService;
    std::shared_ptr<ILoginService> _loginService;
    std::shared_ptr<ILocalizationService> _localizationService;
    std::shared_ptr<IMetadataService> _metadataService;
    std::shared_ptr<IStudentService> _studentService;
    std::shared_ptr<::AnalyticsService> _analyticsService;
};

/// Registers the class that implements a service. The source file of that class contains:
///
///     static const ServiceMaker<IStudentService> maker([] { return std::make_shared<StudentServiceImpl>(); });
///
/// Tests may register their own class instead.
template <class S>
struct ServiceMaker {
    using Make = std::shared_ptr<S> (*)();
    explicit ServiceMaker(Make make) { _make = make; }
    static inline Make _make = nullptr;
};
